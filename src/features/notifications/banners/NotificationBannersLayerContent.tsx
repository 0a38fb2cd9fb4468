/*
 * Puts the queue of in-app banners on the screen: it takes in new notifications, decides when the
 * next may come, times its stay and handles its press. The phase in the queue's store links the
 * parts, as timers, presses and drags set it and InAppBanner is visible until it says leaving.
 * When an animation has ended, settleBanner is told. While the app is covered, loading or
 * suspended, no banner is drawn and no next one is started.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { AppHeaderHeight, useAppHeaderStore } from '@/core/layout/appHeader';
import { type Rectangle, isPointInRectangle } from '@/core/layout/flyouts/anchoredPlacement';
import { getLayersInOrder, useLayersStore } from '@/core/layout/layers';
import { lazy } from '@/core/layout/lazy';
import { listenToTouches } from '@/core/layout/touches';
import { useAnnouncement } from '@/core/ui/useAnnouncement';
import { useArchListener } from '@/core/util/arch';
import { startTiming } from '@/core/util/elapsed';
import { Time } from '@/core/util/time';
import { bannersArch } from '@/store/customer/bannersArch';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { getNotificationText } from '@/store/customer/platformNotification';
import { selectHeavyLoader } from '@/store/session/heavyLoader';
import { executeNotificationNavigation } from '../navigation/executeNotificationNavigation';
import { addBanner, holdBannerBack, setBannerPhase, settleBanner, showNextBanner, useBannerQueue } from './bannerQueue';
import { NotificationBannersShadow } from './NotificationBannersShadow';

const InAppBanner = lazy(() => import('./InAppBanner').then((module) => module.InAppBanner));

const STAY = 5 * Time.SECOND;
/** Whoever goes on beneath it has read it by then, and may need what it covers. */
const SHORTEST_STAY = 2 * Time.SECOND;
/** What comes together is all there before the first is chosen. */
const PAUSE = 200;

/** Something guards or covers the app, as the passcode lock does, or has asked for quiet. */
function useIsHeldBack(): boolean {
  // Layers at zIndex 0 and those that let touches through don't count. The banners' own layer lets
  // them through, so it doesn't hold itself back.
  const isCovered = useLayersStore((state) => getLayersInOrder(state).some((layer) => layer.zIndex !== 0 && !layer.touchPassthrough));
  const isLoading = useReduxState(selectHeavyLoader).config !== undefined;
  const isSuspended = useReduxState(notificationsSlice.selectors.selectIsSuspended);
  return isCovered || isLoading || isSuspended;
}

/** Shows one banner at a time. */
export function NotificationBannersLayerContent() {
  const { shown, phase, waiting } = useBannerQueue();
  const isHeldBack = useIsHeldBack();
  // A boolean, so that the effect which waits for the pause isn't restarted by each further
  // notification that joins the queue.
  const isNextDue = !isHeldBack && !shown && waiting.length > 0;
  // The latest frame of the banner's container, kept in a ref because only the touch listener
  // reads it and no render depends on it.
  const place = useRef<Rectangle>({ x: 0, y: 0, width: 0, height: 0 });
  const isHeaderShown = useAppHeaderStore((state) => state.isShown);
  useArchListener(bannersArch, 'showNotificationBanner', addBanner);

  useEffect(() => {
    if (isHeldBack) holdBannerBack();
  }, [isHeldBack]);
  useEffect(() => {
    if (!isNextDue) return;
    const timer = setTimeout(showNextBanner, PAUSE);
    return () => clearTimeout(timer);
  }, [isNextDue]);
  useEffect(() => {
    // The stay is timed only at rest. Any change of phase, such as the start of a drag, runs the
    // cleanup, so a banner can't be sent away by an old timer while it is held.
    if (phase !== 'resting' || !shown) return;
    const getAge = startTiming();
    const leaveAfter = (time: number) => setTimeout(() => setBannerPhase('leaving'), time);
    let timer = leaveAfter(STAY);
    const stopListening = listenToTouches((point) => {
      // A touch on the banner itself doesn't shorten its stay.
      if (isPointInRectangle(point, place.current)) return;
      clearTimeout(timer);
      // A touch after 0.5 seconds leaves it 1.5 more; after 3 seconds the difference is negative,
      // is raised to 0, and the banner leaves at once. Further touches work out the same moment
      // again and don't prolong it.
      timer = leaveAfter(Math.max(0, SHORTEST_STAY - getAge()));
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [phase, shown]);
  useAnnouncement(shown && getNotificationText(shown, translate));

  const press = () => {
    if (!shown) return undefined;
    AmplitudeLogger.logEvent('in-app-notification-tap', { id: shown.id, key: shown.localization?.key });
    // What a feature tells by itself the service knows nothing of.
    if (shown.unseen) dispatch(notificationsSlice.actions.markAsAcknowledged(shown.id));
    // The press goes on with the notification captured at this render, so the navigation keeps its
    // target whatever the change of phase does to the queue.
    setBannerPhase('leaving');
    return shown.navigation && executeNotificationNavigation(shown.navigation, shown.id, 'notification');
  };
  // Being held back removes the banner at once, without its way out.
  const banner = isHeldBack ? undefined : shown;
  // The key gives each notification a banner of its own, so height, position and pressed flag
  // don't carry over to the next. A drag that doesn't hide it sets the phase to coming, in which
  // visible stays true.
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none">
      <NotificationBannersShadow visible={banner !== undefined && phase !== 'leaving'} />
      <View
        role="status"
        pointerEvents="box-none"
        style={isHeaderShown ? styles.belowBell : styles.place}
        onLayout={({ nativeEvent }) => (place.current = nativeEvent.layout)}
      >
        {banner && (
          <InAppBanner
            key={banner.id}
            notification={banner}
            visible={phase !== 'leaving'}
            onAnimationFinished={settleBanner}
            onDragStart={() => setBannerPhase('dragged')}
            onDragEnd={({ shouldHide }) => setBannerPhase(shouldHide ? 'leaving' : 'coming')}
            onPress={press}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The frame doesn't fill the screen, and its layout is also what touches are compared with, so a
 * change of position or width here changes which touches count as beside the banner.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' },
  // Wide windows have their tabs at the top.
  belowBell: { position: 'absolute', top: AppHeaderHeight, right: 0, width: 440 },
});
