import { useEffect, useRef, useState } from 'react';
import { getRoutes } from '@/core/api/createEndpoint';
import type { EndpointDevOptions } from '@/core/api/endpointDevOptions';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { EndpointOptions } from './EndpointOptions';

export function RequestOptionsFlyoutContent() {
  const [configs, setConfigs] = useState<Readonly<Record<string, EndpointDevOptions>>>(() =>
    Object.fromEntries((appLocalStorage.get('featureAppDevOptions').requests ?? []).map(({ name, ...options }) => [name, options])),
  );
  const latest = useRef(configs);
  latest.current = configs;
  useEffect(
    () => () => {
      const requests = Object.entries(latest.current).map(([name, options]) => ({ name, ...options }));
      void appLocalStorage.update('featureAppDevOptions', ({ value }) => void (value.requests = requests));
    },
    [],
  );
  return getRoutes().map((route) => (
    <EndpointOptions
      key={route.name}
      route={route}
      devOptions={configs[route.name] ?? { delayMs: 0, errorChance: 0 }}
      onDevOptionsChange={(options) => setConfigs({ ...configs, [route.name]: options })}
    />
  ));
}
