import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { appEvents } from '~/platform/appEvents';
import { presets } from '../../dev/host/presets';
import { createTestApp } from '../../dev/testing/testApp';
import { StoreSelectionPageLoader } from './StoreSelectionPageLoader';

test.each([true, false])(
  "opens the store page before the main page, with the host's event module: %s",
  async (hasEventModule) => {
    const { settings } = presets.stores;
    const host = { ...settings, modules: { ...settings.modules, EVENT_DISPATCHER: hasEventModule } };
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
    expect(events).toEqual(hasEventModule ? ['appOverlays.Hide', 'appOverlays.Show'] : []);
  },
);
