/*
 * Shows the trading notices of an instrument as a horizontal pager with dots below. The outer view
 * measures its width, every page takes that width, and the scroll offset divided by it gives the
 * current dot.
 */
import { useState } from 'react';
import { runTranslationPostProcessing } from '@/core/l10n/translate';
import { NoticeTile, type NoticeTileProps } from '@/core/ui/components/NoticeTile';
import { PageControl } from '@/core/ui/components/PageControl';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { type TradingNotice, useTradingNoticesForTicker } from '../tradingNotices';

type TileProps = Pick<NoticeTileProps, 'width' | 'overflow' | 'justifyContent'> & { tradingNotice: TradingNotice };

export function TradingNoticeTile({ tradingNotice: { content, params, link }, ...box }: TileProps) {
  // The content is post-processed only when the notice brings params, and the link to read more
  // appears only when there is one.
  return (
    <NoticeTile
      {...box}
      description={params ? runTranslationPostProcessing(content, params) : content}
      iconName="logobadge-type-info_black"
      onReadMorePress={link ? () => openUrlInBrowser(link) : undefined}
    />
  );
}

/**
 * The arrows move by one whole viewport, so they land on a page just as a swipe does.
 */
const scrollByPage = { small: true, getScrollDistance: ({ viewportWidth }: { viewportWidth: number }) => viewportWidth };

/** One after the other, a page each; `gap` is what lies beside them. */
export function TradingNoticesList({ ticker, gap }: { ticker: string; gap: number }) {
  const notices = useTradingNoticesForTicker(ticker);
  // Stays 0 until the first layout. Until then pages get no fixed width and scrolling is ignored,
  // which avoids dividing by 0.
  const [width, setWidth] = useState(0);
  // At width 400 an offset of 500 gives 1.25, so page 1. The index can outlive a shrinking list,
  // hence the cap when the dots are drawn.
  const [page, setPage] = useState(0);
  if (!notices?.length) return null;
  return (
    <CoreView gap={10} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} testID="trading-notices">
      <CoreScrollView
        horizontal
        pagingEnabled
        flex="unset"
        horizontalScrollArrowsProps={scrollByPage}
        onScroll={({ nativeEvent }) => width > 0 && setPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {notices.map((notice) => (
          <CoreView key={notice.id} width={width || undefined} paddingHorizontal={gap}>
            <TradingNoticeTile tradingNotice={notice} />
          </CoreView>
        ))}
      </CoreScrollView>
      <PageControl pages={notices.length} currentPage={Math.min(page, notices.length - 1)} size={6} spaceBetween={6} />
    </CoreView>
  );
}
