/*
 * Checks the layout chosen for a window, the distance between scenes, and the texts that the intro
 * shows per country. The first two tests call plain functions; the last one changes the country in
 * a store and reads the page again.
 */
import { act, render, screen } from '@testing-library/react';
import { makeMutable } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { appSlice } from '@/store/customer/appSlice';
import { getSceneDistance } from './IntroAnimationContent';
import { getWelcomeIntroConfig } from './useWelcomeIntroConfig';
import { WelcomeIntro } from './WelcomeIntro';

// The widths 689 and 690 lie on either side of the change from small to large pictures. The last
// number is the text's top or, where that isn't set, its upper padding.
test.each([
  [{ width: 375, height: 667 }, 600, [22, 'small', 100]],
  [{ width: 320, height: 568 }, 568, [22, 'small', 60]],
  [{ width: 689, height: 668 }, 668, [27, 'small', 130]],
  [{ width: 690, height: 668 }, 600, [27, 'large', 35]],
  [{ width: 690, height: 800 }, 601, [34, 'large', 50]],
])('a window of %j with %d points for the scenes', (window, height, expected) => {
  const { headerTitleFontSize, sceneImageSize, sceneTextContainerStyle } = getWelcomeIntroConfig(window, { width: 300, height });
  expect([headerTitleFontSize, sceneImageSize, sceneTextContainerStyle.top ?? sceneTextContainerStyle.paddingTop]).toEqual(expected);
});

test.each([
  [0, 0, 0],
  [4, 0, -1],
  [0, 4.5, 0.5],
  [1, -4, 0],
  [3, 7, 1],
])('scene %d of 5 is from position %d away: %d', (scene, position, distance) => {
  expect(getSceneDistance(scene, position, 5)).toBe(distance);
});

test('each country sees its own fees, currency and products', () => {
  const store = createCentralStore({ slices: [appSlice] });
  const leaving = { slide: makeMutable(0), distance: 390, coin: { x: 0, y: 0, radius: 1 } };
  render(
    <Provider store={store}>
      <WelcomeIntro isActive={false} leaving={leaving} />
    </Provider>,
  );
  // Reads the text of the whole page, as the scenes off display are rendered too; a fact that
  // isn't found gives undefined.
  const getFacts = () =>
    [/a share from (\S+)\. /, /(Up or down)/, /(covered up to \S+ \w+)\./].map((text) => text.exec(document.body.textContent)?.[1]);
  expect(getFacts()).toEqual(['€1', undefined, 'covered up to 20,000 EUR']);
  // act lets the change in the store reach the page before it is read.
  act(() => void store.dispatch(appSlice.actions.setGeoIpCountryCode('GB')));
  expect(getFacts()).toEqual(['£1', 'Up or down', undefined]);
  act(() => void store.dispatch(appSlice.actions.setGeoIpCountryCode('ES')));
  expect(getFacts()).toEqual(['€1', undefined, 'covered up to 20,000 EUR']);
  expect(screen.getAllByText('Converting currencies costs 0.15%.')).toHaveLength(1);
});
