import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { IsaTaxYearAllowance } from '../IsaAllowance';

export const IsaAllowanceWidgetFlyoutContent = () => (
  <CoreView paddingBottom={10}>
    <GroupHeader size="large" title={useTranslate()('label.isa-allowance')} />
    <IsaTaxYearAllowance sourceUI="home" />
  </CoreView>
);
