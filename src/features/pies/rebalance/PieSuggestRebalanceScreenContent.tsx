import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { pieRebalanceScreen } from '../pieRebalanceScreens';

export function PieSuggestRebalanceScreenContent({ pieId, navigation }: ScreenProps<{ pieId: PieId; sourceUI: string }>) {
  const translate = useTranslate();
  const { open, isLoading } = pieRebalanceScreen.useOpen({ pieId, sourceUI: 'suggest-pie-rebalance' });
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingTop: 10 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.rebalance'),
          onPress: () => void open(),
          loading: isLoading,
          testID: 'accept-rebalance-button',
        },
        secondaryButton: { text: translate('UIControls.notNow'), onPress: () => navigation?.close(), testID: 'skip-rebalance-button' },
      }}
    >
      <PresentationView
        ImageComponent={PositiveImage}
        title={translate('pie.suggest-rebalance.title')}
        subtitle={translate('pie.suggest-rebalance.description')}
      />
    </CoreScrollView>
  );
}
