import type { ReactNode } from 'react';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { CoreTextBase, type CoreTextProps } from '@/core/ui/CoreText';
import type { Converter } from '@/core/ui/markup/Componentify';
import { useColors } from '@/core/ui/theme';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useTickerForCashtag } from '@/features/instruments/instrumentsStore';

/** Finds every cashtag in a text, each with its "$". */
export const CashtagRegex = /\$([A-Z0-9]+(?:\.[A-Z0-9]+)*)/g;

/** `*important*` stands out, up to the last asterisk of the line. */
export const BoldAsteriskTextConverter: Converter = {
  regex: /\*(.+)\*/g,
  innerText: ({ groups: [text] }) => text,
  component: CoreTextBase,
  props: { weight: 500 },
};

/** `$ABCD` leads to the instrument, if there is one of that name. */
export const CashTagTextConverter: Converter = {
  regex: CashtagRegex,
  innerText: ({ whole }) => whole,
  component: Cashtag,
  props: ({ groups: [cashtag] }) => ({ cashtag }),
};

function Cashtag({ cashtag, children, ...props }: CoreTextProps & { cashtag: string; children?: ReactNode }) {
  const ticker = useTickerForCashtag(cashtag);
  const { brand } = useColors();
  const behaviour = useIsDetached() ? 'navigate' : 'push';
  // In the stack of the page it would lie beneath the flyout.
  const strategy = useFlyoutPresentationStyle() && 'modal';
  if (!ticker) return children;
  const open = () =>
    instrumentScreen.open(
      { ticker, mode: 'trading', shouldShowEnjoyingTheApp: false, sourceUI: 'social-cashtag' },
      { behaviour, strategy },
    );
  return (
    <CoreTextBase {...props} weight={500} color={brand} onPress={() => void open()}>
      {children}
    </CoreTextBase>
  );
}
