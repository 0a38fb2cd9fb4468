/*
 * Supplies the small cells that the tables here are built from: a padded frame, a line of figures,
 * an instrument's logo and its name. Figure and InstrumentName both sit in Cell, so alignment and
 * padding are settled in one place, and the group variants just read the ticker from a group row.
 */
import type { ReactNode } from 'react';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { CoreTableCellPaddingHorizontal } from '@/core/ui/table/tableCells';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';

type Place = { alignment?: CoreViewProps['alignItems']; paddingHorizontal?: number };

/**
 * Centred unless the column says otherwise. A cell nested in another should pass a padding of 0,
 * or the space is added twice.
 */
export const Cell = ({ alignment, paddingHorizontal = CoreTableCellPaddingHorizontal, children }: Place & { children: ReactNode }) => (
  <CoreView alignItems={alignment ?? 'center'} paddingHorizontal={paddingHorizontal}>
    {children}
  </CoreView>
);

/** One line of digits that stand under each other, and smaller ones rather than fewer. */
export const Figure = ({ alignment, paddingHorizontal, strong, ...props }: Place & CoreTextProps & { strong?: boolean }) => {
  // The caller's text props are spread last below, so they win over the defaults, such as
  // numberOfLines.
  const Text = strong ? CoreText.DescriptionStrong : CoreText.DescriptionLight;
  return (
    <Cell alignment={alignment} paddingHorizontal={paddingHorizontal}>
      <Text plain numberOfLines={1} adjustsFontSizeToFit monospacedDigits selectable={false} lineHeight="compact" {...props} />
    </Cell>
  );
};

export const InstrumentLogo = ({ ticker, size = 30 }: { ticker: string | undefined; size?: number }) =>
  ticker ? (
    <CoreView alignItems="center">
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={size} />
    </CoreView>
  ) : null;

type NameProps = Place & { ticker: string | undefined; isRowPressed?: boolean };

/** A row that can be pressed is called so itself: there the name is only seen. */
export const InstrumentName = ({ ticker, alignment = 'flex-start', isRowPressed = true }: NameProps) => {
  // A hook can't be skipped, so a missing ticker is looked up as an empty string. Until the
  // instrument is known the ticker itself is shown.
  const fullName = useInstrument(ticker ?? '')?.fullName;
  return (
    <Cell alignment={alignment}>
      <CoreText.DescriptionRegular aria-hidden={isRowPressed} plain weight={500} numberOfLines={1} selectable={false} lineHeight="compact">
        {fullName ?? ticker}
      </CoreText.DescriptionRegular>
    </Cell>
  );
};

/**
 * Asks for no more than a group with a ticker, so rows of different tables fit.
 */
type GroupCellProps = Place & { row: { group: { ticker: string } } };

/** Of all that is of one instrument. */
export const GroupLogo = ({ row }: GroupCellProps) => <InstrumentLogo ticker={row.group.ticker} />;
export const GroupName = ({ row, ...place }: GroupCellProps) => <InstrumentName {...place} ticker={row.group.ticker} />;
