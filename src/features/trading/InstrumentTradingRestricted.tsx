import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentTradingRestrictedStatus } from './instrumentTradingRestriction';

/** In a ticket's place, while its instrument isn't traded as usual. */
export function InstrumentTradingRestricted({ instrument, marginBottom }: { instrument: Instrument | undefined; marginBottom?: number }) {
  const translate = useTradingTypeSpecificTranslate();
  const status = useInstrumentTradingRestrictedStatus(instrument);
  const insets = useContainerSafeAreaInsets();
  if (!status) return null;
  return (
    <CoreView flexGrow={1} justifyContent="center" marginBottom={marginBottom ?? getFooterBottomOffset(insets, { min: 0 })}>
      <PresentationView
        ImageComponent={WarningYellowImage}
        title={translate(`instrument.${status}.title`)}
        subtitle={translate(`instrument.${status}.description`)}
      />
    </CoreView>
  );
}
