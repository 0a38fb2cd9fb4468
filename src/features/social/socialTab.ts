import { notBuilt } from '@/core/util/notBuilt';

/** Nothing while the customer may not see the social area. */
export const handleSocialTabOpen = (): void => notBuilt('the social tab');

/** Opens a post that was shared as a link, once nothing else is on display. */
export const scheduleSocialPostScreen = (_postId: string): Promise<void> => notBuilt('posts of the community', Promise.resolve());
