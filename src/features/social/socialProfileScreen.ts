import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Somebody in the community: who they are, and what they have shared. */
export const socialProfileScreen = notBuiltScreen<{ id: string; loggingProps: Record<string, unknown> }>('socialProfile');
