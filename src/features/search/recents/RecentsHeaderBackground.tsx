import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

export const RecentsHeaderBackground = () => <CoreView {...fillParent} backgroundColor={useColors().brandBackground} />;
