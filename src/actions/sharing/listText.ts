/** Formats a list as text for sharing. */
import { getLocalizedConstants } from '~/resources/constants';
import { truncateText } from '~/resources/truncateText';
import type { UserInfo } from '~/sdk/model/hostModules';
import type { ListItem } from '~/sdk/model/lists';

type Owner = Pick<UserInfo, 'givenName' | 'fullName'>;
type Items = readonly Pick<ListItem, 'value'>[];

const EMPTY_LIST_MESSAGE = 'List is empty';
const MAX_LINE_LENGTH = 50;

/** "Ann's Party List", a blank line, and the items by number. */
export function formatForSharing(owner: Owner, listName: string, items: Items, link?: string): string {
  const body = items.map(({ value }, index) => `${index + 1}. ${value}`).join('\n') || EMPTY_LIST_MESSAGE;
  return [titleOf(owner, listName), body, ...(link ? [link] : [])].join('\n\n');
}

const MAX_COPIED_ITEMS = 100;

export function formatForListCopy(items: Items): string {
  const { LIST_IS_EMPTY, UVZ_SEND_LIST_SHARE_MESSAGE_TITLE } = getLocalizedConstants();
  const lines = items.slice(0, MAX_COPIED_ITEMS).map(({ value }) => {
    const line = `- ${value}`;
    return line.length > MAX_LINE_LENGTH ? `${truncateText(line, MAX_LINE_LENGTH)}...` : line;
  });
  if (items.length > MAX_COPIED_ITEMS) lines.push('...');
  return `${UVZ_SEND_LIST_SHARE_MESSAGE_TITLE}\n\n${lines.join('\n') || LIST_IS_EMPTY}`;
}

const MAX_ITEMS_WITH_LINK = 5;
/** The limit of a text message: phones would cut off the link at the end. */
const MAX_MESSAGE_LENGTH = 402;

/** Contains only the first items: the link leads to the others. */
export function formatForSharingWithLink(owner: Owner, listName: string, items: Items, link: string): string {
  const title = titleOf(owner, listName);
  const availableLength = MAX_MESSAGE_LENGTH - title.length - link.length - (link ? 3 : 2);
  const fittingLines = Math.max(0, Math.floor(availableLength / MAX_LINE_LENGTH));
  const lines = items.slice(0, Math.min(MAX_ITEMS_WITH_LINK, fittingLines)).map(({ value }, index) => {
    const line = `${index + 1}. ${value}\n`;
    return line.length > MAX_LINE_LENGTH ? `${truncateText(line, MAX_LINE_LENGTH - 3)}...\n` : line;
  });
  if (items.length > MAX_ITEMS_WITH_LINK) lines.push('...\n');
  const body = items.length > 0 ? lines.join('') : EMPTY_LIST_MESSAGE;
  return `${title}\n\n${body}\n${link}`;
}

function titleOf({ givenName, fullName }: Owner, listName: string): string {
  const [firstName] = fullName.split(' ');
  const title = `${givenName || firstName}'s ${listName}`;
  const fullTitle = title.toUpperCase().includes('LIST') ? title : `${title} list`;
  return fullTitle
    .toLowerCase()
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
}
