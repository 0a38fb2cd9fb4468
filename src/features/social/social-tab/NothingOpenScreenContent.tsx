import { useTranslate } from '@/core/l10n/useTranslate';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { ChatImage } from '@/core/ui/images/communityImages';

export const NothingOpenScreenContent = () => (
  <CentredPresentationView ImageComponent={ChatImage} subtitle={useTranslate()('social.nothing-open')} />
);
