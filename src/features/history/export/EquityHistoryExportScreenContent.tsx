import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useValueDidUpdate } from '@/core/util/hooks';
import { useGetEquityHistoryExportedReports } from '../historyExportEndpoints';
import { EquityHistoryNewExportTab } from './EquityHistoryNewExportTab';
import { getNewestFinished } from './exportedReports';
import { ExportedReportsTab } from './ExportedReportsTab';

export function EquityHistoryExportScreenContent() {
  const t = useTranslate();
  const [tab, setTab] = useState<'new' | 'files'>('new');
  const { data } = useGetEquityHistoryExportedReports({});
  // Whoever waited for a file finds it, also one that was made before the answer came.
  useValueDidUpdate(getNewestFinished(data), (newest = 0, known = Infinity) => {
    if (newest > known) setTab('files');
  });
  return (
    <CoreView flex={1}>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingVertical={5}>
        <TavoSegmentedControl
          segments={[
            { id: 'new', value: t('history.export.new') },
            { id: 'files', value: t('history.export.files') },
          ]}
          selectedSegmentId={tab}
          onValueChanged={setTab}
        />
      </CoreView>
      {/* What was chosen stays while the files are on display. */}
      <CoreView flex={1} display={tab === 'new' ? 'flex' : 'none'}>
        <EquityHistoryNewExportTab />
      </CoreView>
      {tab === 'files' && <ExportedReportsTab />}
    </CoreView>
  );
}
