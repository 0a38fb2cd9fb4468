/*
 * Fills its parent with the brand's background colour, behind a header.
 */
import { CoreView, fillParent } from '@/core/ui/CoreView';

export const ListHeaderBackground = () => <CoreView {...fillParent} backgroundColor="brandBackground" />;
