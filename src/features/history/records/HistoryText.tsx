import type { ComponentType } from 'react';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';
import { writeOutCode } from '@/core/util/text';
import type { HistoryLocalizedText } from '../historyRecords';

export function getHistoryText({ key, context, meta }: HistoryLocalizedText, translate: Translate): string {
  const values = formatServiceValues(context);
  // A newer service may have texts that this version doesn't: an amount is never lost with them.
  const text = translate(key, values) ?? (Object.values(values ?? {}).join(' ') || writeOutCode(key.split('.').at(-1)!));
  return meta?.uppercase ? text.toLocaleUpperCase() : text;
}

type Props = Omit<CoreTextProps, 'children'> & { text: HistoryLocalizedText; Text?: ComponentType<CoreTextProps> };

/** A text that the service has chosen, as it wants it to look. What isn't asked for follows the place where it stands. */
export function HistoryText({ text, Text = CoreText.ContentLight, ...props }: Props) {
  const colors = useColors();
  const { meta } = text;
  return (
    <Text {...props} {...(meta && { color: colors[meta.colour], numberOfLines: meta.multiline ? undefined : 1 })}>
      {getHistoryText(text, useDealerSpecificTranslate())}
    </Text>
  );
}
