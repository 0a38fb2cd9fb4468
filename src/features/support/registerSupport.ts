import type { Feature } from '@/core/centralStore/feature';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './faqFlyout';

const fetchChatWidgetData = async () => (await import('./fetchChatWidgetData')).fetchChatWidgetData();

export const support: Feature = {
  start() {
    onAfterLogIn(fetchChatWidgetData);
    onReturnToApp(fetchChatWidgetData);
  },
};
