import { openWebViewDocument } from '@/core/documents/openDocument';
import { settings } from '@/core/util/buildSettings';

export const openWithdrawalRequestsProcessingTimeHelpCentreArticle = (): void => openWebViewDocument(settings.withdrawalTimesArticleUrl);
