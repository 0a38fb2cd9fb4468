import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type ColorCode, ThemesByName } from '@/core/ui/palettes';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useTheme } from '@/core/ui/theme';
import type { Card, CardColor } from '../cardSchemas';

export const cardColorBackgroundMap: Record<CardColor, ColorCode> = {
  WHITE: '#FFFFFF',
  BLACK: '#14181A',
  BLUE: '#00A7E1',
  GREEN: '#2FD38E',
  ORANGE: '#FF903B',
  YELLOW: '#FFD400',
  PINK: '#FF699F',
  PURPLE: '#3F51B5',
  DEEP_PURPLE: '#51008F',
};

/** In the tab's column it ends where the rows beneath it do. */
export const getCardWidth = (column: number): number => Math.min(410, column - 2 * DefaultScrollViewPadding);

/** White and black cards would vanish on one of the themes. */
export function useCardBorderColor(color: CardColor): ColorCode {
  const { name, colors } = useTheme();
  if (color !== 'WHITE' && color !== 'BLACK') return cardColorBackgroundMap[color];
  return name === 'light' ? colors.black : colors.stroke;
}

const masks = { short: '•• ', regular: '•••• ', full: '•••• •••• •••• ' };

export const formatLastFourDigits = (lastFour: string | undefined, format: keyof typeof masks): string =>
  lastFour ? `${masks[format]}${lastFour}` : '';

/** We have frozen or closed it: its owner can't take that back. */
export const isStatusOurs = ({ statusReason }: Pick<Card, 'statusReason'>): boolean => statusReason === 'KYC' || statusReason === 'ADMIN';

export const hasActiveCard = (cards: readonly Card[] | null | undefined): Card | false | undefined =>
  cards ? cards.find(({ status }) => status === 'ACTIVE') : false;

/** The issuer's widgets know a dark page and a light one. */
export function useCardPinScreenBackgroundColor(): ColorCode {
  const { name, colors } = useTheme();
  return name === 'navy' ? ThemesByName.dark.colors.mainBackground : colors.mainBackground;
}

export const CardsAmplitudeLogger = AmplitudeLogger;
