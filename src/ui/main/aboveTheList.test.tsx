import { act, render, screen } from '@testing-library/react';
import { Profiler } from 'react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { ComponentRegistry } from '~/start/componentRegistry';
import { AppProvider } from '~/ui/kit/AppProvider';
import { ComponentRegistryContext } from '~/ui/slots/ComponentInjector';
import { createTestApp } from '../../../dev/testing/testApp';
import { MainPageHeaderWithErrorBoundary } from './header/MainPageHeader';
import { EnabledOrganizationOptionsWithErrorBoundary } from './organize/EnabledOrganizationOptions';
import { J4TopBar } from './top/J4TopBar';
import { NewItemsBanner } from './top/NewItemsBanner';

test('completing an item or polling re-renders nothing above the list', async () => {
  const app = await createTestApp({
    items: ['Milk', 'Eggs', 'Rice'],
    flags: { isUVZRemoteUpdateReminderEnabledSelector: true },
  });
  const rendered: string[] = [];
  const trackRenders = (id: string, part: React.ReactNode) => (
    <Profiler id={id} onRender={(name) => rendered.push(name)}>
      {part}
    </Profiler>
  );
  render(
    <AppProvider services={app.services}>
      <ComponentRegistryContext value={ComponentRegistry}>
        {trackRenders('top bar', <J4TopBar />)}
        {trackRenders('news', <NewItemsBanner />)}
        {trackRenders('header', <MainPageHeaderWithErrorBoundary />)}
        {trackRenders('chips', <EnabledOrganizationOptionsWithErrorBoundary visible />)}
      </ComponentRegistryContext>
    </AppProvider>,
  );
  screen.getByText('Sort by: Newest to oldest');
  await act(() => app.time.pass(1_000));
  rendered.length = 0;
  await act(() => app.do(onCompleteOrRestore(app.item('Eggs'), 0)));
  await act(() => app.do(onFetchAllItems('Foreground_poller_refresh')));
  expect(app.rows()).toContain('(Eggs)');
  expect(rendered).toEqual([]);
});
