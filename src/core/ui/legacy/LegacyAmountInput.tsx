import { AmountInput, type AmountInputProps } from '../inputs/AmountInput';

export type LegacyAmountInputProps = Omit<AmountInputProps, 'countsPlaceholder'>;

/** The amount beside a slider: as the large one, but as small as other texts, and scaled by what is typed only. */
export const LegacyAmountInput = (props: LegacyAmountInputProps) => (
  <AmountInput fontSize={17} fontWeight={400} {...props} countsPlaceholder={false} />
);
