import type { ScreenProps } from '@/core/layout/screenProps';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { InstitutionalPieOverview } from './InstitutionalPieOverview';
import type { InstitutionalPieOverviewParams } from './institutionalPieOverviewScreen';

export function InstitutionalPieOverviewScreenContent({ pieId }: ScreenProps<InstitutionalPieOverviewParams>) {
  const { data: pie, error, isLoading, refresh } = useGetInstitutionalPie(pieId ? { path: { pieId }, query: {} } : null);
  if (pie) return <InstitutionalPieOverview pieGroupId={pie.groupId} pieId={pieId} sourceUI="pie-screen" />;
  return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader />;
}
