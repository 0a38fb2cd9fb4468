import { type ComponentType, useState } from 'react';
import { toPlainText } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { type InfoFlyoutProps, infoFlyout } from './infoFlyout';

type Links = Pick<InfoFlyoutProps, 'linkMatchRaw' | 'linkStripSchema' | 'linkShortening' | 'onLinkPress'>;

type Props = Pick<CoreViewProps, MarginKey | 'testID'> &
  Links & {
    /** Somebody's words: tags in them are no markup. */
    text: string;
    numberOfLines: number;
    expandedFlyoutTitle?: string;
    TextComponent?: ComponentType<CoreTextProps>;
    ReadMoreTextComponent?: ComponentType;
    /** True when it has shown the text itself. */
    onReadMorePress?: () => boolean | void;
    readMoreTestID?: string;
  };

const ReadMoreText = () => <CoreText.Caption underline>{useTranslate()('social.label.expand-text')}</CoreText.Caption>;

/** The beginning of a text, and a way to all of it. */
export function ExpandableTextFlyout({
  text,
  numberOfLines,
  expandedFlyoutTitle,
  TextComponent = CoreText.DescriptionLight,
  ReadMoreTextComponent = ReadMoreText,
  onReadMorePress,
  readMoreTestID,
  linkMatchRaw,
  linkStripSchema,
  linkShortening,
  onLinkPress,
  ...props
}: Props) {
  const [isLonger, setIsLonger] = useState(false);
  const links = { linkMatchRaw, linkStripSchema, linkShortening, onLinkPress };
  const open = infoFlyout.useOpen(() => ({ ...links, title: expandedFlyoutTitle, text: toPlainText(text) }));
  return (
    <CoreView {...props}>
      <TextComponent
        plain
        aria-hidden
        pointerEvents="none"
        position="absolute"
        left={0}
        right={0}
        opacity={0}
        onTextLayout={({ nativeEvent: { lines } }) => setIsLonger(lines.length > numberOfLines)}
      >
        {text}
      </TextComponent>
      <TextComponent {...links} plain numberOfLines={numberOfLines}>
        {text}
      </TextComponent>
      {isLonger && (
        <CoreView
          alignSelf="flex-start"
          hitSlop={12}
          testID={readMoreTestID}
          onPress={onReadMorePress ? (event) => onReadMorePress() || open.toggle(event) : open}
        >
          <ReadMoreTextComponent />
        </CoreView>
      )}
    </CoreView>
  );
}
