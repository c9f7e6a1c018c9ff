import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { appEvents } from '~/platform/appEvents';
import { presets } from '../../dev/host/presets';
import { createTestApp } from '../../dev/testing/testApp';
import { StoreSelectionPageLoader } from './StoreSelectionPageLoader';

test.each([true, false])(
  'a host can show the page of stores before the list; it hears of tabs: %s',
  async (hearsOfTabs) => {
    const { settings } = presets.stores;
    const host = { ...settings, modules: { ...settings.modules, EVENT_DISPATCHER: hearsOfTabs } };
    const app = await createTestApp({ host, flags: host.flags, isOpen: false });
    const { unmount } = render(<StoreSelectionPageLoader core={app.core} />);
    appEvents.emit('OnNavigateIn');
    fireEvent.click(await screen.findByRole('button', { name: 'REFRESH' }));
    await act(() => app.time.pass(1_000));
    screen.getByText('Harborside');
    expect(app.sent('subscribeToGeofenceNotification')).toHaveLength(1);
    appEvents.emit('OnNavigateOut');
    unmount();
    appEvents.emit('OnNavigateIn');
    const events = app.calls('EVENT_DISPATCHER').map(({ args }) => args[0]);
    expect(events).toEqual(hearsOfTabs ? ['appOverlays.Hide', 'appOverlays.Show'] : []);
  },
);
