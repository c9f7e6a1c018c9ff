/** A list as it leaves the device. */
import type { UserInfo } from '~/sdk/model/hostModules';
import type { ListItem } from '~/sdk/model/lists';

const EMPTY_LIST_MESSAGE = 'List is empty';

/** "Ann's Party List", a blank line, and the items by number. */
export function formatForSharing(
  owner: Pick<UserInfo, 'givenName' | 'fullName'>,
  listName: string,
  items: readonly Pick<ListItem, 'value'>[],
): string {
  const body = items.map(({ value }, index) => `${index + 1}. ${value}`).join('\n');
  return `${titleOf(owner, listName)}\n\n${body || EMPTY_LIST_MESSAGE}`;
}

function titleOf({ givenName, fullName }: Pick<UserInfo, 'givenName' | 'fullName'>, listName: string): string {
  const [firstOfFullName] = fullName.split(' ');
  const title = `${givenName || firstOfFullName}'s ${listName}`;
  const whole = title.toUpperCase().includes('LIST') ? title : `${title} list`;
  return whole
    .toLowerCase()
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
}
