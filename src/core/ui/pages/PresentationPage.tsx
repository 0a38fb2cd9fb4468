import type { ComponentProps } from 'react';
import type { BottomActionsProps } from '../BottomActions';
import { PresentationView } from '../components/PresentationView';
import { CoreScrollView } from '../CoreScrollView';
import { CoreView } from '../CoreView';

type Props = { role?: 'alert' } & Pick<ComponentProps<typeof PresentationView>, 'ImageComponent' | 'title' | 'subtitle' | 'alignCenter'> &
  BottomActionsProps;

/** A screen that says one thing: a picture, a heading and a few words, with what comes next at its bottom. */
export const PresentationPage = ({ role, ImageComponent, title, subtitle, alignCenter, ...bottomActionsProps }: Props) => (
  <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }} bottomActionsProps={bottomActionsProps}>
    <CoreView role={role}>
      <PresentationView {...{ ImageComponent, title, subtitle, alignCenter }} />
    </CoreView>
  </CoreScrollView>
);
