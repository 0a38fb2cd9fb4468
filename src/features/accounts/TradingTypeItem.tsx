/*
 * Draws one kind of account as a card that can be pressed, with its logo, a description and the
 * tags for it. The card keeps no state: the parent says whether it is selected and learns through
 * `onPress` which trading type was pressed.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Dealer, TradingType, TradingTypeConfig } from '@/core/schemas/accountKinds';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { TradingTypeTagsContent } from './trading-types/TradingTypeTagsContent';
import { getLocalizedTradingTypeDescription } from './trading-types/tradingTypeTexts';

/**
 * The two margins are the only layout left to the parent, and they go to the outer row.
 */
type Props = Pick<CoreViewProps, 'marginHorizontal' | 'marginBottom'> & {
  tradingTypeConfig: TradingTypeConfig;
  onPress: (tradingType: TradingType) => void;
  /**
   * Taken from the logo's own props, so the card accepts just the sizes that the logo does.
   */
  logoType: Parameters<typeof TradingTypeLogo>[0]['type'];
  showArrowIcon: boolean;
  isSelected?: boolean;
  /**
   * A second action within the card, with a press of its own. Without it no button is drawn.
   */
  buttonConfig?: Pick<CoreButtonProps, 'text' | 'onPress'>;
  /** Of a visitor, who has neither yet. */
  dealer?: Dealer;
  /**
   * Handed to the tags as the residency code.
   */
  countryCode?: string;
};

/** The description starts below the name beside it. */
const LogoSignWidth = 41;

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
  // The border is there even when the card isn't selected, only transparent, so selecting it
  // doesn't shift the content by a pixel. The description is indented by 41 with the short logo
  // and by 0 with another.
  return (
    <CoreRow
      {...margins}
      onPress={() => onPress(tradingType)}
      aria-current={isSelected}
      gap={12}
      padding={20}
      borderRadius={20}
      borderWidth={1}
      borderColor={isSelected ? 'brand' : 'transparent'}
      backgroundColor="altBackground"
      hoverPressBaseColor="hover"
      testID={`trading-type-item-${tradingType}`}
    >
      <CoreView flex={1} gap={4} alignItems="flex-start">
        <TradingTypeLogo tradingType={tradingType} type={logoType} />
        <CoreText.DescriptionLight
          lineHeight="compact"
          color="text2"
          marginLeft={logoType === 'short-horizontal-small' ? LogoSignWidth : 0}
        >
          {getLocalizedTradingTypeDescription(tradingType, data, translate)}
        </CoreText.DescriptionLight>
        <TradingTypeTagsContent tradingType={tradingType} dealer={dealer} residencyCode={countryCode} multiline marginTop={4} />
        {buttonConfig && <CoreButton.SecondarySmall {...buttonConfig} marginTop={6} />}
      </CoreView>
      {showArrowIcon && <Icon name="direction-direction-forward-thickness-default" size={16} color="altIcon" />}
    </CoreRow>
  );
}
