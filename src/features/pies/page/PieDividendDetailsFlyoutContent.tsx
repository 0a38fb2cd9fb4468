import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PieDividendCashAction, PieId } from '@/core/schemas/pies';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { useChoice } from '@/core/util/hooks';
import { useUpdatePieDividendCashAction } from '../pieEndpoints';
import { usePieDividendCashAction } from '../pieStore';

const options = [
  { id: 'REINVEST', title: 'UIControls.on', description: 'AutoInvest.details.autoReinvestDescriptionOn', event: 'on' },
  { id: 'TO_ACCOUNT_CASH', title: 'UIControls.off', description: 'AutoInvest.details.autoReinvestDescriptionOff', event: 'off' },
] as const;

export function PieDividendDetailsFlyoutContent({ pieId, close }: FlyoutContentProps<{ pieId: PieId }>) {
  const translate = useTranslate();
  const current = usePieDividendCashAction(pieId);
  const { pending, choose } = useChoice(
    current,
    (dividendCashAction: PieDividendCashAction) =>
      useUpdatePieDividendCashAction.execute({ path: { pieId }, body: { dividendCashAction } }),
    (result, choice) => {
      if (!result.ok) return result.error.handle();
      const { id, institutionalPieId } = result.data;
      const event = options.find((option) => option.id === choice)?.event;
      AmplitudeLogger.logEvent(`pie-dividend-reinvest-turned-${event}`, { pieId: id, institutionalPieId });
      close();
    },
  );
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {options.map(({ id, title, description }, index) => (
        <ListItem.Master
          key={id}
          title={translate(title)}
          description={translate(description)}
          leftColumn
          selected={id === current}
          loading={id === pending}
          bottomSeparator={index === 0}
          onPress={() => void choose(id)}
          testID={`pie-dividends-${id}`}
        />
      ))}
    </CoreView>
  );
}
