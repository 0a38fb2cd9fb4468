import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { ChatImage } from '@/core/ui/images/communityImages';

export const NothingOpenScreenContent = () => (
  <PresentationView ImageComponent={ChatImage} subtitle={useTranslate()('social.nothing-open')} />
);
