import { Share as SystemShare } from 'react-native';
import Share from 'react-native-share';

export type ShareAnswer = { type: 'shared'; target?: string } | { type: 'copied' } | { type: 'dismissed' };

/** Hands a web address or a file to another app. Rejects when there is no way to. Only a browser's files need to be told their name. */
export async function shareAddress(url: string, _fileName?: string): Promise<ShareAnswer> {
  const { success } = await Share.open({ url, failOnCancel: false });
  return { type: success ? 'shared' : 'dismissed' };
}

export async function shareMessage(text: string, { title, tintColor }: { title?: string; tintColor?: string }): Promise<ShareAnswer> {
  const answer = await SystemShare.share({ message: text, title }, { dialogTitle: title, tintColor });
  return answer.action === SystemShare.dismissedAction
    ? { type: 'dismissed' }
    : { type: 'shared', target: answer.activityType ?? undefined };
}
