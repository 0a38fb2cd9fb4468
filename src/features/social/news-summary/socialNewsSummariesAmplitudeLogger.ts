import { Amplitude } from '@/core/analytics/amplitude';

export const SocialNewsSummariesAmplitudeLogger = Amplitude.createLogger();
