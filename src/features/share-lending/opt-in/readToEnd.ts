type Reading = {
  /** How far the text has been scrolled. */
  offset: number;
  /** Of the view, the part beneath its buttons included. */
  visible: number;
  /** By the buttons. */
  covered: number;
  /** Where the text's last line ends. */
  end: number;
};

/** Scrolled this near to it, the last line can be read. */
const TOLERANCE = 8;

/** False until all of it has been measured. */
export const hasReadToEnd = ({ offset, visible, covered, end }: Reading): boolean =>
  visible > 0 && covered > 0 && end > 0 && offset + visible - covered >= end - TOLERANCE;

/** A page on, with a few lines to go on from. */
export const getNextPage = ({ offset, visible, covered }: Reading): number => offset + 0.8 * (visible - covered);
