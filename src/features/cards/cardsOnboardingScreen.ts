import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const cardsOnboardingScreen = notBuiltScreen<{ sourceUI: string }>('cardsOnboarding');
