import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import { formatForListCopy, formatForSharing, formatForSharingWithLink } from './listText';

beforeEach(() => initLocalizedResources('en_US'));

const zove = { givenName: 'Zove', fullName: '' };
const items = (...names: string[]) => names.map((value) => ({ value }));
const many = (count: number) => items(...Array.from({ length: count }, () => 'Milk'));

test.each([
  [zove, 'BBQ', [], "Zove's Bbq List\n\nList is empty"],
  [{ givenName: 'Alistair', fullName: '' }, 'Party', ['Cups', 'Plates'], "Alistair's Party\n\n1. Cups\n2. Plates"],
  [
    { givenName: '', fullName: 'Ada Lovelace' },
    'Norra Shopping List',
    [],
    "Ada's Norra Shopping List\n\nList is empty",
  ],
])('names the owner %j and the list "%s" in the title', (owner, listName, names, text) => {
  expect(formatForSharing(owner, listName, items(...names))).toBe(text);
});

test.each([
  ['no items', [], 'List is empty'],
  ['a line that just fits', items('x'.repeat(48)), `- ${'x'.repeat(48)}`],
  ['a line that is too long', items('x'.repeat(49)), `- ${'x'.repeat(48)}...`],
  ['an emoji at the limit', items(`${'x'.repeat(47)}🥑`), `- ${'x'.repeat(47)}...`],
  ['a hundred items', many(100), '- Milk\n'.repeat(100).trimEnd()],
  ['more than a hundred items', many(101), `${'- Milk\n'.repeat(100)}...`],
])('copies a list with %s', (_, list, body) => {
  expect(formatForListCopy(list)).toBe(`Here is a copy of my Norra List:\n\n${body}`);
});

test.each([
  ['no items', [], 'link', 'List is empty\nlink'],
  ['six items', many(6), 'link', '1. Milk\n2. Milk\n3. Milk\n4. Milk\n5. Milk\n...\n\nlink'],
  // The number, the space and the line break count, too.
  ['a line that just fits', items('x'.repeat(46)), 'link', `1. ${'x'.repeat(46)}\n\nlink`],
  ['a line that is too long', items('x'.repeat(47)), 'link', `1. ${'x'.repeat(44)}...\n\nlink`],
  ['a link that leaves space for one', many(3), 'l'.repeat(302), `1. Milk\n\n${'l'.repeat(302)}`],
  ['a link that leaves space for none', many(6), 'l'.repeat(400), `...\n\n${'l'.repeat(400)}`],
])('shows the first items next to a link: %s', (_, list, link, body) => {
  expect(formatForSharingWithLink(zove, 'Party', list, link)).toBe(`Zove's Party List\n\n${body}`);
});
