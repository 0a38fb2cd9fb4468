import type { ComponentType } from 'react';
import { PresentationView } from '../components/PresentationView';
import type { CoreButtonProps } from '../CoreButton';
import { CoreScrollView } from '../CoreScrollView';
import { NegativeImage, NewPositiveImage, PendingImage, WarningYellowImage } from '../images/outcomeImages';
import type { PageOutcome } from './ReviewPage';

const pictures: Record<PageOutcome['state'], ComponentType> = {
  done: NewPositiveImage,
  partly: WarningYellowImage,
  pending: WarningYellowImage,
  waiting: PendingImage,
  refused: NegativeImage,
};

type Props = Pick<PageOutcome, 'state' | 'title'> & { description?: string; button: CoreButtonProps; secondaryButton?: CoreButtonProps };

/** What became of something, and what comes next. */
export const ResultPage = ({ state, title, description, button, secondaryButton }: Props) => (
  <CoreScrollView
    contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
    bottomActionsProps={{ primaryButton: button, secondaryButton }}
  >
    <PresentationView ImageComponent={pictures[state]} title={title} subtitle={description} />
  </CoreScrollView>
);
