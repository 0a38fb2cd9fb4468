import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentTradingRestrictedStatus } from './instrumentTradingRestriction';

/** In a ticket's place, while its instrument isn't traded as usual. */
export function InstrumentTradingRestricted({ instrument, marginBottom }: { instrument: Instrument | undefined; marginBottom?: number }) {
  const translate = useTranslate();
  const status = useInstrumentTradingRestrictedStatus(instrument);
  const insets = useContainerSafeAreaInsets();
  if (!status) return null;
  const kinds = [`${status}.${instrument?.category}`, status];
  return (
    <CoreView flexGrow={1} justifyContent="center" marginBottom={marginBottom ?? getFooterBottomOffset(insets, { min: 0 })}>
      <PresentationView
        ImageComponent={WarningYellowImage}
        title={translate(kinds.map((kind) => `instrument.${kind}.title`))}
        subtitle={translate(kinds.map((kind) => `instrument.${kind}.description`))}
      />
    </CoreView>
  );
}
