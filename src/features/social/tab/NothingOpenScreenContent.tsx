/*
 * Fills the space it is given with a centred picture and one translated line saying that nothing
 * is open.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { ChatImage } from '@/core/ui/images/communityImages';

export const NothingOpenScreenContent = () => (
  <CoreView flex={1} justifyContent="center">
    <PresentationView ImageComponent={ChatImage} subtitle={useTranslate()('social.nothing-open')} />
  </CoreView>
);
