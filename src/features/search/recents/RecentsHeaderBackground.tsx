/*
 * Fills its parent with the brand's background colour.
 */
import { CoreView, fillParent } from '@/core/ui/CoreView';

export const RecentsHeaderBackground = () => <CoreView {...fillParent} backgroundColor="brandBackground" />;
