/** Of a pie's ring, from an icon in a row to the hero of a page. */
export enum PieSize {
  ExtraExtraSmall,
  ExtraSmall,
  Small,
  Medium,
  Large,
  ExtraLarge,
  ExtraExtraLarge,
  BigExtraLarge,
}

type Ring = {
  size: number;
  /** How far a slice may reach that holds more than it should. */
  overweightSize: number;
  balancedSliceThickness: number;
};
const ring = (size: number, overweightSize: number, balancedSliceThickness: number): Ring => ({
  size,
  overweightSize,
  balancedSliceThickness,
});

export const PieSizeConfig: Readonly<Record<PieSize, Ring>> = {
  [PieSize.ExtraExtraSmall]: ring(30, 36, 3),
  [PieSize.ExtraSmall]: ring(40, 48, 4),
  [PieSize.Small]: ring(50, 62, 4),
  [PieSize.Medium]: ring(110, 134, 6),
  [PieSize.Large]: ring(200, 240, 10),
  [PieSize.ExtraLarge]: ring(240, 300, 10),
  [PieSize.ExtraExtraLarge]: ring(290, 330, 12),
  [PieSize.BigExtraLarge]: ring(320, 360, 12),
};
