/** A list as it leaves the device. */
import { getLocalizedConstants } from '~/resources/constants';
import { cutText } from '~/resources/cutText';
import type { UserInfo } from '~/sdk/model/hostModules';
import type { ListItem } from '~/sdk/model/lists';

type Owner = Pick<UserInfo, 'givenName' | 'fullName'>;
type Items = readonly Pick<ListItem, 'value'>[];

const EMPTY_LIST_MESSAGE = 'List is empty';
const LONGEST_LINE = 50;

/** "Ann's Party List", a blank line, and the items by number. */
export function formatForSharing(owner: Owner, listName: string, items: Items, link?: string): string {
  const body = items.map(({ value }, index) => `${index + 1}. ${value}`).join('\n') || EMPTY_LIST_MESSAGE;
  return [titleOf(owner, listName), body, ...(link ? [link] : [])].join('\n\n');
}

const MOST_COPIED = 100;

export function formatForListCopy(items: Items): string {
  const { LIST_IS_EMPTY, UVZ_SEND_LIST_SHARE_MESSAGE_TITLE } = getLocalizedConstants();
  const lines = items.slice(0, MOST_COPIED).map(({ value }) => {
    const line = `- ${value}`;
    return line.length > LONGEST_LINE ? `${cutText(line, LONGEST_LINE)}...` : line;
  });
  if (items.length > MOST_COPIED) lines.push('...');
  return `${UVZ_SEND_LIST_SHARE_MESSAGE_TITLE}\n\n${lines.join('\n') || LIST_IS_EMPTY}`;
}

const MOST_BESIDE_LINK = 5;
/** So much fits into a text message, after which phones would cut the link off. */
const MESSAGE_LENGTH = 402;

/** The first items only: the link leads to the others. */
export function formatForSharingWithLink(owner: Owner, listName: string, items: Items, link: string): string {
  const title = titleOf(owner, listName);
  const room = MESSAGE_LENGTH - title.length - link.length - (link ? 3 : 2);
  const fitting = Math.max(0, Math.floor(room / LONGEST_LINE));
  const lines = items.slice(0, Math.min(MOST_BESIDE_LINK, fitting)).map(({ value }, index) => {
    const line = `${index + 1}. ${value}\n`;
    return line.length > LONGEST_LINE ? `${cutText(line, LONGEST_LINE - 3)}...\n` : line;
  });
  if (items.length > MOST_BESIDE_LINK) lines.push('...\n');
  const body = items.length > 0 ? lines.join('') : EMPTY_LIST_MESSAGE;
  return `${title}\n\n${body}\n${link}`;
}

function titleOf({ givenName, fullName }: Owner, listName: string): string {
  const [firstOfFullName] = fullName.split(' ');
  const title = `${givenName || firstOfFullName}'s ${listName}`;
  const whole = title.toUpperCase().includes('LIST') ? title : `${title} list`;
  return whole
    .toLowerCase()
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
}
