/*
 * Fills the flyout that explains which pie a copy follows. It picks a body for a ready-made or a
 * social original and closes the flyout when a ready-made link ends. The ready-made body gathers
 * the copy's own name and slices and those of the original, and hands both sides to
 * HealthyPieLinkInfo for display.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useOnce, useValueDidUpdate } from '@/core/util/hooks';
import { useIsInstitutionalPie, usePieInstitutionalPieId, usePieName, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import { HealthyPieLinkInfo } from './HealthyPieLinkInfo';
import { useInstitutionalPieChartSlices, useInstitutionalPieOf } from './linkedPies';
import { SocialPieLinkInfo } from './SocialPieLinkInfo';

type Props = FlyoutContentProps<{ pieId: string }>;

export function PieLinkInfoFlyoutContent({ pieId, close }: Props) {
  const insets = useContainerSafeAreaInsets();
  // The flyout passes the id as a string, while the pie store is asked by number.
  const isReadyMade = useIsInstitutionalPie(Number(pieId));
  // The body chosen on the first render is kept. Otherwise the end of a ready-made link would turn
  // isReadyMade false and swap in the social body while the flyout is closing.
  const LinkInfo = useOnce({ Component: isReadyMade ? InstitutionalPieLinkInfo : SocialPieLinkInfo }).Component;
  // It has just been unlinked.
  useValueDidUpdate(isReadyMade, (isStillReadyMade) => isStillReadyMade || close());
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      <LinkInfo pieId={pieId} close={close} />
    </CoreView>
  );
}

function InstitutionalPieLinkInfo({ pieId, close }: Props) {
  const translate = useTranslate();
  const id = Number(pieId);
  const { data: original } = useInstitutionalPieOf(id);
  // Several props are filled by hooks called in place. They run on each render in the same order,
  // so none of them may move behind a condition or an early return.
  return (
    <HealthyPieLinkInfo
      pieId={pieId}
      pieType="institutional"
      originalPieId={usePieInstitutionalPieId(id)?.toString()}
      ownPieName={usePieName(id)}
      ownPieSlices={usePieSlicesWithPercentsOnly(id)}
      originalPieSlices={useInstitutionalPieChartSlices(original?.holdings)}
      originalPieName={original ? getReadyMadePieTitle(translate, original) : undefined}
      originalInstitutionalPieBrandName={original?.brandName}
      close={close}
    />
  );
}
