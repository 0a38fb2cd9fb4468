import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import type { ColorCode, Palette } from '@/core/ui/palettes';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import { type TradingTypeTag, useTagsByTradingType } from '../tradingTypeTags';

const getColorFromString = (palette: Palette, name: string | undefined): ColorCode | undefined =>
  name !== undefined && Object.hasOwn(palette, name) ? palette[name as keyof Palette] : undefined;

type Look = Pick<TradingTypeTag, 'textColor' | 'backgroundColor' | 'borderColor'>;

function getLook(palette: Palette, { textColor, backgroundColor, borderColor }: Look) {
  const border = getColorFromString(palette, borderColor);
  return {
    textColor: getColorFromString(palette, textColor),
    backgroundColor: getColorFromString(palette, backgroundColor),
    style: border && { borderWidth: 1, borderColor: border },
  };
}

function Badge({ textKey, ...look }: NonNullable<TradingTypeTag['badge']>) {
  const colors = useColors();
  const { textColor = colors.white, backgroundColor = colors.brandBackground, style } = getLook(colors, look);
  return (
    <CoreView backgroundColor={backgroundColor} borderRadius={10} paddingHorizontal={6} marginRight={6} style={style}>
      <CoreText.Caption plain color={textColor}>
        {useTranslate()(textKey)}
      </CoreText.Caption>
    </CoreView>
  );
}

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
  if (!tags?.length) return null;
  return (
    <CoreView {...props} flexDirection="row" flexWrap={multiline ? 'wrap' : 'nowrap'} overflow="hidden" gap={6}>
      {tags.map(({ textKey, localizationContext, badge, ...look }) => {
        const text = translate(textKey, formatServiceValues(localizationContext));
        // The service may name a text that this version doesn't have.
        if (!text) return null;
        return (
          <Tag.Small
            key={textKey}
            text={text}
            rightContent={badge && translate(badge.textKey) ? <Badge {...badge} /> : undefined}
            {...getLook(colors, { backgroundColor: 'mainBackground', borderColor: 'stroke', ...look })}
          />
        );
      })}
    </CoreView>
  );
}
