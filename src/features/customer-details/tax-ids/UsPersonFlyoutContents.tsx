import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { TradingType } from '@/core/schemas/accountKinds';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { CoreText } from '@/core/ui/CoreText';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { switchAccount } from '@/store/session/switchAccount';

export const USPersonDescriptionContent = () => (
  <CoreText.ContentLight margin={20}>{useTranslate()('USPerson.description')}</CoreText.ContentLight>
);

/** Offered everywhere, as far as is known without the service. */
const practiceTypes: readonly TradingType[] = ['EQUITY', 'CFD'];

async function isTradingTypeAvailableOnDemo(tradingType: TradingType): Promise<boolean> {
  const types = await useGetEligibleTradingTypesEndpoint.execute({});
  return types.ok ? types.data.DEMO?.some((offered) => offered.tradingType === tradingType) === true : practiceTypes.includes(tradingType);
}

async function switchToPractice(tradingType: TradingType): Promise<void> {
  const isOffered = await isTradingTypeAvailableOnDemo(tradingType);
  await switchAccount({
    type: 'by-trading-type',
    subSystem: 'DEMO',
    tradingType: isOffered ? tradingType : 'EQUITY',
    sourceUI: 'deep-link',
  });
}

export function USPersonNotAllowedFlyoutContent({ close, tradingType }: FlyoutContentProps<{ tradingType: TradingType }>) {
  const translate = useTranslate();
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WarningYellowImage}
      title={translate('USPersonBlocked.title')}
      subtitle={translate('USPersonBlocked.description')}
      alignCenter={false}
      primaryButton={{
        text: translate('Button.switchToPractice'),
        onPress() {
          close();
          return switchToPractice(tradingType);
        },
      }}
      secondaryButton={{ text: translate('UIControls.close'), onPress: () => close() }}
    />
  );
}
