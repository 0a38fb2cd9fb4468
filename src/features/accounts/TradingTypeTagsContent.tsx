/*
 * Shows the tags for a kind of account as a row of small labels. The tags bring text keys and
 * colour names, which are translated and looked up in the current theme here.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import type { Palette } from '@/core/ui/palettes';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import { useTagsByTradingType } from './tradingTypeTags';

/**
 * Colour names are plain strings and may be unknown to the palette. hasOwn also keeps out
 * inherited names: 'toString' gives undefined and not a function.
 */
const getColorFromString = (palette: Palette, name: string | undefined): string | undefined =>
  name !== undefined && Object.hasOwn(palette, name) ? palette[name as keyof Palette] : undefined;

type Props = Parameters<typeof useTagsByTradingType>[0] &
  Pick<CoreViewProps, MarginKey | 'justifyContent'> & {
    /** Else the rest of them is cut off. */
    multiline: boolean;
  };

/** What the service says in praise of the account. */
export function TradingTypeTagsContent({ tradingType, dealer, residencyCode, multiline, ...props }: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const tags = useTagsByTradingType({ tradingType, dealer, residencyCode });
  // Covers both no tags yet and an empty list, so no empty row takes up a margin.
  if (!tags?.length) return null;
  // An unknown background falls back to the main one, while an unknown text colour is left
  // undefined for the tag.
  return (
    <CoreView {...props} flexDirection="row" flexWrap={multiline ? 'wrap' : 'nowrap'} overflow="hidden" gap={6}>
      {tags.map((tag) => (
        <Tag.Small
          key={tag.textKey}
          text={translate(tag.textKey, tag.localizationContext)}
          textColor={getColorFromString(colors, tag.textColor)}
          backgroundColor={getColorFromString(colors, tag.backgroundColor) ?? colors.mainBackground}
        />
      ))}
    </CoreView>
  );
}
