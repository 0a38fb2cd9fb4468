import { useTranslate } from '@/core/l10n/useTranslate';
import { EarnInterestImage } from '@/core/ui/images/moneyImages';
import { InstrumentExploreFurtherItem } from '@/features/instruments/InstrumentExploreFurtherItem';
import { instrumentShareLendingFlyout } from './shareLendingScreens';
import { useIsShareLendingAccepted } from './shareLendingStatus';

export function InstrumentExploreFurtherEarnInterestItem({ instrument: { ticker } }: { instrument: { ticker: string } }) {
  const translate = useTranslate();
  return (
    <InstrumentExploreFurtherItem
      text={translate(useIsShareLendingAccepted() ? 'label.lending-info' : 'instrument.explore-further.section.earn-interest')}
      ImageComponent={EarnInterestImage}
      imageDimensions={{ width: 65, height: 65 }}
      onPress={instrumentShareLendingFlyout.useOpen(() => ({ ticker }))}
      testID="instrument-explore-further-earn-interest-item"
    />
  );
}
