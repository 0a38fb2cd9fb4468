/*
 * Tells the customer why the account is held back for now, with a button to leave and one to
 * update their information. Until the deadline, the second is disabled and the fine print says
 * from when it can be used; afterwards the fine print goes and the button works.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { RainCloudsImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { readMoment } from '@/core/util/calendarDate';
import { useBusy } from '@/core/util/hooks';
import { useTimeReached } from '@/core/util/timers';
import type { UpdateAccountCoolOffParams } from './financialDetailsScreens';

export function UpdateAccountCoolOffContent({
  coolOffReason,
  coolOffDeadline,
  onUpdateInformationPress,
  onOkPress,
  isUpdating = false,
  navigation,
}: Partial<ScreenProps> &
  UpdateAccountCoolOffParams & {
    /** In place of closing the screen, where it is part of another. */
    onOkPress?: () => void;
    /** Where the work that the press began is followed elsewhere. */
    isUpdating?: boolean;
  }) {
  const translate = useTradingTypeSpecificTranslate();
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const deadline = readMoment(coolOffDeadline);
  // Without a readable deadline the wait counts as over, or the button would stay disabled with no
  // date to name.
  const isOver = useTimeReached(deadline) || !deadline;
  const [isBusy, update] = useBusy(onUpdateInformationPress);
  // The reason is put in capitals for its text key, and the general key follows it. OK prefers
  // `onOkPress` to closing the screen, and does nothing where there is neither.
  return (
    <PresentationPage
      ImageComponent={RainCloudsImage}
      subtitle={translate([
        `account-setup.${coolOffReason.toUpperCase()}.reject.description.close-only`,
        'account-setup.reject.description.close-only',
      ])}
      primaryButton={{ text: translate('UIControls.OK'), testID: 'ok', onPress: () => (onOkPress ?? navigation?.close)?.() }}
      secondaryButton={{
        text: translate('UIControls.updateInformation'),
        disabled: !isOver,
        faded: !isOver,
        loading: isBusy || isUpdating,
        onPress: update,
      }}
      finePrint={isOver ? undefined : translate('UIControls.availableAfterDate', { date: formatDate(deadline) })}
    />
  );
}
