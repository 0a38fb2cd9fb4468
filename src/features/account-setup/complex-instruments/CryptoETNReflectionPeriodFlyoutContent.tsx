/*
 * Tells the customer until when their reflection period lasts, with a single button that closes
 * the flyout.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { readMoment } from '@/core/util/calendarDate';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';

export function CryptoETNReflectionPeriodFlyoutContent({
  testMetadata: { info },
  close,
}: FlyoutContentProps<{ testMetadata: ComplexInstrumentsTestMetadata }>) {
  const translate = useTranslate();
  // The info may be missing. There is then no moment to format, and the flyout still opens, with
  // no date filled into its text.
  const end = readMoment(info?.reflectionUntil);
  // The pattern has day, month and time but no year.
  const formatDate = useDateFormatter('1 Jan, 00:00');
  // The press handler wraps close so that the press event isn't passed to it as an argument.
  return (
    <>
      <PresentationView
        ImageComponent={LoadingImage}
        title={translate('crypto-etn.active-reflection-period.title')}
        subtitle={translate('crypto-etn.active-reflection-period.description', { reflectionPeriodDate: end ? formatDate(end) : '' })}
      />
      <FlyoutActions primaryButton={{ text: translate('UIControls.OK'), onPress: () => close() }} />
    </>
  );
}
