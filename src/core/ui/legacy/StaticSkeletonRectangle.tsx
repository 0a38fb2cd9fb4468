/*
 * Draws a box in the theme's altBackground, with size, margins and corners from the caller.
 */
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { useColors } from '../theme';

type Props = Pick<CoreViewProps, MarginKey | 'width' | 'height' | 'borderRadius' | 'style'>;

/** A placeholder that stands still. */
export const StaticSkeletonRectangle = (props: Props) => <CoreView {...props} backgroundColor={useColors().altBackground} />;
