import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { BottomActions } from '@/core/ui/BottomActions';
import { selectPieTickers } from '../searchSlice';

/** How many instruments the pie has by now, and the way back to it. */
export function PickedPieInstruments() {
  const translate = useTranslate();
  const { navigation } = useScreenProps();
  const count = useReduxState(selectPieTickers).length;
  return (
    <BottomActions
      backgroundGradient={false}
      primaryButton={{
        text: count === 0 ? translate('UIControls.done') : translate('create-pie.picked', { count: String(count) }),
        onPress: () => navigation?.close(),
        testID: 'pie-instruments-picked',
      }}
    />
  );
}
