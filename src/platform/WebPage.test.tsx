/*
 * Runs the phone's WebPage with a mocked web view that keeps its latest props and counts its
 * mounts. A restart changes the view's key and so mounts it anew, which makes the count one more
 * than the restarts.
 */
import { act, render } from '@testing-library/react';
import { Platform } from 'react-native';
import { z } from 'zod';
import type * as phone from './WebPage';

let mockProps: { incognito: boolean; onRenderProcessGone: () => void };
let mockStarts = 0;
jest.mock('react-native-webview', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return {
    WebView(props: typeof mockProps) {
      mockProps = props;
      useEffect(() => void mockStarts++, []);
      return null;
    },
  };
});

function open() {
  // The browser's takes its place here.
  const { WebPage } = jest.requireActual<typeof phone>('./WebPage.tsx');
  render(<WebPage isPrivate body="" messages={z.never()} onMessage={() => {}} />);
}

test('a private page on Android leaves the cookies of the session alone', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  open();
  expect(mockProps.incognito).toBe(false);
});

test('a page whose process ends now and then always comes back, one that ends it each time is given up', () => {
  jest.useFakeTimers();
  mockStarts = 0;
  open();
  const end = (times: number, pause: number) => {
    for (let count = 0; count < times; count++) {
      jest.advanceTimersByTime(pause);
      act(() => mockProps.onRenderProcessGone());
    }
  };
  // With an hour between them each end begins a new row: 1 first mount and 10 restarts.
  end(10, 3_600_000);
  expect(mockStarts).toBe(11);
  // The row stands at 1 and goes on to 5 with four more restarts, 11 + 4 = 15. From 6 on nothing
  // restarts.
  end(10, 1000);
  expect(mockStarts).toBe(15);
});
