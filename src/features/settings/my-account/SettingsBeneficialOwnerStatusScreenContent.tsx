import { useTranslate } from '@/core/l10n/useTranslate';
import { type BeneficialOwnerStatus, BeneficialOwnerStatusSchema } from '@/core/schemas/identityVerification';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useGetBeneficialOwner, useSetBeneficialOwnerStatus } from '../settingsEndpoints';

export function SettingsBeneficialOwnerStatusScreenContent() {
  const translate = useTranslate();
  const { data, error, refresh } = useGetBeneficialOwner({});
  const { execute } = useSetBeneficialOwnerStatus();
  if (!data) return error ? <Retry onRetry={refresh} /> : <Loader />;
  const choose = async (id: string) => {
    const status = id as BeneficialOwnerStatus;
    if (status === data.status) return;
    const result = await execute({ body: { status } });
    if (!result.ok) result.error.handle();
  };
  return (
    <CoreScrollView>
      <CoreText.ContentLight margin={DefaultScrollViewPadding} marginTop={0}>
        {translate('beneficial-owner-status.description')}
      </CoreText.ContentLight>
      <SelectableList
        noScroll
        items={BeneficialOwnerStatusSchema.options.map((id) => ({
          id,
          title: translate(`beneficial-owner-status.${id}`),
          description: translate(`beneficial-owner-status.${id}.description`),
          testID: `beneficial-owner-${id}`,
        }))}
        selectedItemId={data.status}
        onSelect={(id) => void choose(id)}
        topmostSeparator="hidden"
        bottommostSeparator="hidden"
      />
    </CoreScrollView>
  );
}
