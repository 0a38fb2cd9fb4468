import { DocumentImage } from '@/core/ui/images/identityImages';

export const SmallDocumentImage = () => <DocumentImage forceDimensions={{ width: 120, height: 120 }} />;
