import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import { CopyInstitutionalPieScreenId } from './createPieScreenIds';

export const copyInstitutionalPieOverviewScreen = notBuiltScreen(CopyInstitutionalPieScreenId.overview);
