import { useTranslate } from '@/core/l10n/useTranslate';
import type { Dealer, TradingType, TradingTypeConfig } from '@/core/schemas/accountKinds';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { Palette } from '@/core/ui/palettes';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import { TradingTypeLogo } from './TradingTypeLogo';
import { useTagsByTradingType } from './tradingTypeTags';
import { getLocalizedTradingTypeDescription } from './tradingTypeTexts';

type Props = Pick<CoreViewProps, 'marginHorizontal' | 'marginBottom'> & {
  tradingTypeConfig: TradingTypeConfig;
  onPress: (tradingType: TradingType) => void;
  logoType: Parameters<typeof TradingTypeLogo>[0]['type'];
  showArrowIcon: boolean;
  isSelected?: boolean;
  buttonConfig?: Pick<CoreButtonProps, 'text' | 'onPress'>;
  /** Of a visitor, who has neither yet. */
  dealer?: Dealer;
  countryCode?: string;
};

/** The description starts below the name beside it. */
const LogoSignWidth = 41;

const getColorFromString = (palette: Palette, name: string | undefined): string | undefined =>
  name !== undefined && Object.hasOwn(palette, name) ? palette[name as keyof Palette] : undefined;

/** A kind of account to choose. */
export function TradingTypeItem({
  tradingTypeConfig: { tradingType, data },
  onPress,
  logoType,
  showArrowIcon,
  isSelected = false,
  buttonConfig,
  dealer,
  countryCode,
  ...margins
}: Props) {
  const translate = useTranslate();
  const colors = useColors();
  const tags = useTagsByTradingType({ tradingType, dealer, residencyCode: countryCode });
  return (
    <CoreView
      {...margins}
      role="button"
      onPress={() => onPress(tradingType)}
      aria-current={isSelected}
      flexDirection="row"
      alignItems="center"
      gap={12}
      padding={20}
      borderRadius={20}
      borderWidth={1}
      borderColor={isSelected ? colors.brand : colors.transparent}
      backgroundColor={colors.altBackground}
      hoverPressBaseColor={colors.hover}
      testID={`trading-type-item-${tradingType}`}
    >
      <CoreView flex={1} gap={4} alignItems="flex-start">
        <TradingTypeLogo tradingType={tradingType} type={logoType} />
        <CoreText.DescriptionLight
          lineHeight="compact"
          color={colors.text2}
          marginLeft={logoType === 'short-horizontal-small' ? LogoSignWidth : 0}
        >
          {getLocalizedTradingTypeDescription(tradingType, data, translate)}
        </CoreText.DescriptionLight>
        {tags && tags.length > 0 && (
          <CoreView flexDirection="row" flexWrap="wrap" gap={6} marginTop={4}>
            {tags.map((tag) => (
              <Tag.Small
                key={tag.textKey}
                text={translate(tag.textKey, tag.localizationContext)}
                textColor={getColorFromString(colors, tag.textColor)}
                backgroundColor={getColorFromString(colors, tag.backgroundColor) ?? colors.mainBackground}
              />
            ))}
          </CoreView>
        )}
        {buttonConfig && <CoreButton.SecondarySmall {...buttonConfig} marginTop={6} />}
      </CoreView>
      {showArrowIcon && <Icon name="direction-direction-forward-thickness-default" size={16} color="altIcon" />}
    </CoreView>
  );
}
