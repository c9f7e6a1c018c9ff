import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { AppProvider } from '~/ui/kit/AppProvider';
import { createTestItem } from '../../../../dev/testing/listPage';
import { createTestApp } from '../../../../dev/testing/testApp';
import { InStoreNegativeFeedbackBottomSheet } from './InStoreNegativeFeedbackBottomSheet';

const waitForReturn = () => act(() => new Promise((resolve) => setTimeout(resolve, 150)));

test('feedback on an item returns to the item menu, unless the sheet has closed', async () => {
  const app = await createTestApp();
  const onRenderItemMenu = vi.fn();
  const open = (location: string) =>
    render(
      <AppProvider services={app.services}>
        <InStoreNegativeFeedbackBottomSheet
          item={{
            ...createTestItem('Milk'),
            formattedLocation: location && 'Aisle 9',
            allBrandRecommendationDetails: {
              productRecommendationMap: {},
              processFormattedLocationMap: { 'other-brand': 'Aisle 9', brand: location },
            },
          }}
          brandId="brand"
          onRenderItemMenu={onRenderItemMenu}
        />
      </AppProvider>,
    );

  const { unmount } = open('');
  fireEvent.click(screen.getByText("I couldn't find Milk."));
  unmount();
  await waitForReturn();
  expect(onRenderItemMenu).not.toHaveBeenCalled();

  open('Aisle 5');
  fireEvent.click(screen.getByText("I couldn't find Milk in Aisle 5."));
  expect(screen.getByRole('radio', { checked: true })).toBeDefined();
  await waitForReturn();
  expect(onRenderItemMenu.mock.calls).toEqual([[{ negativeFeedbackSelected: true }]]);
  await app.time.pass(1_000);
  expect(app.sent('logevents')).toMatchObject(
    Array(2).fill({ eventName: 'In_store_keyword_feedback_details', userFeedbackType: 'COULD_NOT_FIND' }),
  );
});
