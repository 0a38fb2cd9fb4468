import { useTranslate } from '@/core/l10n/useTranslate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreRow } from '@/core/ui/CoreView';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { getReadyMadePieTitle } from './readyMadePieTitle';

export type InstitutionalPieOverviewParams = { pieId: number };

function Title({ pieId }: ScreenProps<InstitutionalPieOverviewParams>) {
  const translate = useTranslate();
  const { data: pie } = useGetInstitutionalPie(pieId ? { path: { pieId }, query: {} } : null);
  if (!pie) return null;
  return (
    <CoreRow justifyContent="center" gap={10}>
      <InstitutionalPieBrandAvatar name={pie.brandName} size={32} />
      <ScreenHeaderDefaultTitleText alignSelf="center" flexShrink={1}>
        {getReadyMadePieTitle(translate, pie)}
      </ScreenHeaderDefaultTitleText>
    </CoreRow>
  );
}

/** One ready-made pie, to look at. */
export const institutionalPieOverviewScreen = registerScreen<InstitutionalPieOverviewParams>({
  id: 'institutionalPie',
  header: { getLabel: (translate) => translate('pies.pie-type.institutional'), TitleComponent: Title },
  layouts: LayoutPresets.SingleColumn(),
  defaultParams: { pieId: 0 },
  content: lazy(() => import('./InstitutionalPieOverviewScreenContent').then((module) => module.InstitutionalPieOverviewScreenContent)),
});
