import { Amplitude } from '@/core/analytics/amplitude';

export const SocialCommunitiesAmplitudeLogger = Amplitude.createLogger();
