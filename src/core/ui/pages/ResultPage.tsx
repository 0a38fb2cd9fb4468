import type { ComponentType } from 'react';
import type { CoreButtonProps } from '../CoreButton';
import { NegativeImage, NewPositiveImage, PendingImage, WarningYellowImage } from '../images/outcomeImages';
import { useAnnouncement } from '../useAnnouncement';
import { PresentationPage } from './PresentationPage';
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
export function ResultPage({ state, title, description, button, secondaryButton }: Props) {
  useAnnouncement([title, description].join('\n'));
  return (
    <PresentationPage
      role="alert"
      ImageComponent={pictures[state]}
      title={title}
      subtitle={description}
      primaryButton={button}
      secondaryButton={secondaryButton}
    />
  );
}
