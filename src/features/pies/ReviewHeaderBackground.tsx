import { CoreView, fillParent } from '@/core/ui/CoreView';

/** Behind the header of a receipt, which lies on the brand's colour. */
export const ReviewHeaderBackground = () => <CoreView {...fillParent} backgroundColor="brandBackground" />;
