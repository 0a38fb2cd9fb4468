import { appLocalStorage } from '@/core/storage/appLocalStorage';

export type PostDraft = ReturnType<typeof getPostDrafts>[string];

const getPostDrafts = () => appLocalStorage.get('postDraft');

/** What that customer hasn't finished. */
export const getPostDraft = (customerUuid: string): PostDraft | undefined => getPostDrafts()[customerUuid];

export const hasContent = ({ title, text, images, linkPreview }: PostDraft): boolean =>
  title !== '' || text !== '' || !!images?.length || !!linkPreview;

/** One without content is forgotten. */
export const keepPostDraft = (customerUuid: string, draft?: PostDraft): Promise<void> =>
  appLocalStorage.update('postDraft', ({ value }) => {
    if (draft && hasContent(draft)) value[customerUuid] = draft;
    else delete value[customerUuid];
  });
