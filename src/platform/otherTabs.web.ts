/*
 * Connects the browser's tabs of one origin by a channel named after the subject.
 */
import type * as phone from './otherTabs';

export const hasOtherTabs: typeof phone.hasOtherTabs = true;

export const openTabChannel: typeof phone.openTabChannel = <Message>(onMessage: (message: Message) => void, subject = 'tabs') => {
  const channel = new BroadcastChannel(subject);
  channel.onmessage = ({ data }: MessageEvent<Message>) => onMessage(data);
  // A channel doesn't hear its own messages, only others of the same name do.
  return (message) => channel.postMessage(message);
};

export const closeThisTab: typeof phone.closeThisTab = () => window.close();
