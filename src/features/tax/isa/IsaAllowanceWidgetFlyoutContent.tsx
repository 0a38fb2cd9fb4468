import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { IsaTaxYearAllowance } from '../IsaAllowance';
import { IsaReplaceableFundsSection, useIsaReplaceableFundsVisible } from '../IsaReplaceableFunds';

/** What makes up the sum on its tile. */
export function IsaAllowanceWidgetFlyoutContent() {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={10}>
      <GroupHeader size="large" title={translate('label.isa-allowance')} />
      <IsaTaxYearAllowance sourceUI="home" />
      {useIsaReplaceableFundsVisible() && (
        <>
          <GroupHeader title={translate('label.replaceable-funds')} />
          <IsaReplaceableFundsSection />
        </>
      )}
    </CoreView>
  );
}
