import type { ViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { ReplaceableFundsMsImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ValueText } from '@/core/ui/ValueText';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { getAccountTradingType, isTradingTypeIsa, useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';

/** Absent where there is none, or where it isn't known. */
function useIsaReplaceableFunds(): number | undefined {
  const tradingType = useAccountTradingType();
  const { data: allowance } = useGetIsaAllowance(isTradingTypeIsa(tradingType) ? {} : null);
  return allowance?.replaceable[tradingType as 'ISA'] || undefined;
}
export const useIsaReplaceableFundsVisible = (): boolean => useIsaReplaceableFunds() !== undefined;

type InfoOptions = { sourceUI: string; anchor?: ViewInstance };

export function openReplaceableFundsInfoFlyout({ sourceUI, anchor }: InfoOptions): void {
  const onDidOpen = () =>
    AmplitudeLogger.logEvent('isa-replaceable-funds-info-opened', { accountTradingType: getAccountTradingType(), sourceUI });
  void infoFlyout.open({ text: translate('isa.replaceable-funds.description') }, { anchor, onDidOpen });
}

type TileProps = Pick<CoreViewProps, 'marginVertical'> & { currency: string | undefined; replaceable: number };

export function IsaReplaceableFundsTile({ currency, replaceable, marginVertical }: TileProps) {
  const format = useCurrencyFormatter('precision-2', currency, 'never');
  return (
    <CoreRow
      justifyContent="space-between"
      gap={12}
      paddingLeft={20}
      paddingRight={10}
      marginVertical={marginVertical}
      borderRadius={20}
      backgroundColor="altBackground"
      testID="isa-replaceable-funds"
    >
      <CoreView flexShrink={1}>
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {useTranslate()('label.remaining')}
        </CoreText.DescriptionLight>
        <ValueText Text={CoreText.Subheading} monospacedDigits>
          {format(replaceable)}
        </ValueText>
      </CoreView>
      <ReplaceableFundsMsImage forceDimensions={{ width: 110, height: 110 }} />
    </CoreRow>
  );
}

/** What was taken out of the ISA this year may go back, and doesn't count again. */
export function IsaReplaceableFundsSection({ onLayout }: Pick<CoreViewProps, 'onLayout'>) {
  const translate = useTranslate();
  const currency = useAccountCurrencyCode();
  const replaceable = useIsaReplaceableFunds();
  if (!replaceable) return null;
  return (
    <CoreView onLayout={onLayout} paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20}>
      <CoreText.DescriptionLight lineHeight="compact" color="text2">
        {translate('isa.replaceable-funds.hint')}
      </CoreText.DescriptionLight>
      <IsaReplaceableFundsTile currency={currency} replaceable={replaceable} marginVertical={10} />
      <CoreView flexDirection="row">
        <CoreButton.SecondarySmall
          icon="info"
          iconSize={24}
          text={translate('label.replaceable-funds')}
          onPress={({ currentTarget }) => openReplaceableFundsInfoFlyout({ sourceUI: 'portfolio', anchor: currentTarget as ViewInstance })}
        />
      </CoreView>
    </CoreView>
  );
}
