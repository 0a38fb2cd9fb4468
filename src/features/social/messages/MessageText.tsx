import { memo, useState } from 'react';
import { ExpandableTextFlyout } from '@/core/ui/components/ExpandableTextFlyout';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import type { MarginKey } from '@/core/ui/CoreView';
import type { LinkPress } from '@/core/ui/markup/LinkConverterComponent';
import { useEventCallback } from '@/core/util/hooks';
import { BoldAsteriskTextConverter, CashTagTextConverter } from './messageTextConverters';

type Props = Pick<CoreTextProps, MarginKey | 'selectable' | 'numberOfLines' | 'fontSize' | 'lineHeight' | 'color' | 'testID'> & {
  text: string;
  /** Stands in something that is pressed as a whole: addresses are no links there. */
  isPreview?: boolean;
  /** A long text is shown in part, until the reader wants all of it. */
  expandable?: boolean;
  onLinkPress?: (url: string, isPreview: boolean) => void;
};

const converters = [CashTagTextConverter, BoldAsteriskTextConverter];

const Words = (props: CoreTextProps) => <CoreText.DescriptionLight {...props} plain converters={converters} />;

/** More than fits on one: what can't be seen isn't drawn. */
const MOST_CHARACTERS_OF_A_LINE = 200;
const cut = (text: string, lines: number) => text.slice(0, lines * MOST_CHARACTERS_OF_A_LINE);

const LINES = 12;
const LEAST_CHARACTERS_OF_A_LINE = 30;
const mayBeLong = (text: string) => text.length > LINES * LEAST_CHARACTERS_OF_A_LINE || text.split('\n', LINES + 1).length > LINES;

/** What somebody has written: plain text, but for addresses, cashtags and what stands between asterisks. */
export const MessageText = memo(function MessageText({ text, isPreview, expandable, onLinkPress, ...props }: Props) {
  const [isExpanded, setIsExpanded] = useState(false);
  const openLink = useEventCallback((link: LinkPress) => {
    if (!onLinkPress || link.type !== 'external') return false;
    onLinkPress(link.url, false);
    return true;
  });
  const links = { linkMatchRaw: !isPreview, linkStripSchema: true, linkShortening: true, onLinkPress: openLink };
  if (expandable && !isExpanded && mayBeLong(text)) {
    const expand = () => {
      setIsExpanded(true);
      return true;
    };
    return (
      <ExpandableTextFlyout
        {...props}
        {...links}
        text={cut(text, LINES)}
        numberOfLines={LINES}
        TextComponent={Words}
        onReadMorePress={expand}
      />
    );
  }
  return (
    <Words {...props} {...links}>
      {props.numberOfLines ? cut(text, props.numberOfLines) : text}
    </Words>
  );
});
