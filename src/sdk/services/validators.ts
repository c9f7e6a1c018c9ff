/**
 * Validates v2 responses to item changes. The error names the first fault. The activity queue treats it as a rejection:
 * the service has carried out the change, but the customer doesn't see it until the next read.
 */

import { type Fields, isNumber, isString } from '~/sdk/model/typeGuards';
import { CategorizationProvider, CategoryType } from '../model/enumerations';
import { fieldsOf } from '../model/reading';

const requiredItemFields = [
  'itemName',
  'itemId',
  'listId',
  'customerId',
  'encryptedItemName',
  'version',
  'createAt',
  'updateAt',
  'itemStatus',
  'entityType',
  'itemType',
];
const requiredSpeakerFields = ['speakerId', 'speakerIdType'];
const requiredCsinFields = ['csin', 'imageUrl'];
const requiredDealFields = [
  'corvaneDealId',
  'imageUrl',
  'brandName',
  'discountDescription',
  'minQuantity',
  'expirationDate',
  'categoryHint',
];
const itemStatuses: readonly unknown[] = ['ACTIVE', 'COMPLETE'];
const itemTypes: readonly unknown[] = ['KEYWORD', 'CSIN', 'DEAL'];
/** Keep the nine spaces: the wording of these messages is fixed. */
const NEXT_LINE = `\n${' '.repeat(9)}`;

export function validateItemInfoV2(item: unknown): void {
  const fields = fieldsOf(item);
  check(hasAll(fields, requiredItemFields), 'required fields are missing');
  check(itemStatuses.includes(fields.itemStatus), `itemStatus format is incorrect: ${fields.itemStatus}`);
  checkItemType(fields.itemType);
  checkPart(fields.speakerId, requiredSpeakerFields, 'speakerId');
  checkPart(fields.dealInfo, requiredDealFields, 'dealInfo');
  checkPart(fields.csinInfo, requiredCsinFields, 'csinInfo');
  if (fields.aggregatedAttributes) checkAttributes(fieldsOf(fields.aggregatedAttributes));
}

export function validateItemFailure(failure: unknown): void {
  const { reason, csin, itemName, itemType, dealInfo } = fieldsOf(failure);
  check(
    [reason, csin, itemName].every(isOptionalString),
    `itemFailure format is incorrect: ${JSON.stringify(failure)}`,
  );
  if (itemType) checkItemType(itemType);
  checkPart(dealInfo, requiredDealFields, 'dealInfo');
}

export function validateCreateListItemsResponse(response: unknown): void {
  const { itemInfoList, failures } = fieldsOf(response);
  if (!Array.isArray(itemInfoList) || !Array.isArray(failures)) {
    const json = JSON.stringify(response);
    throw new Error(`createListItemsResponse is missing itemInfoList field or failures field: ${json}`);
  }
  itemInfoList.forEach(validateItemInfoV2);
  failures.forEach(validateItemFailure);
}

function check(isValid: boolean, fault: string): void {
  if (!isValid) throw new Error(fault);
}

const hasAll = (fields: Fields, names: readonly string[]) => names.every((name) => Boolean(fields[name]));
const isOptionalString = (value: unknown) => !value || isString(value);

const checkItemType = (itemType: unknown) =>
  check(itemTypes.includes(itemType), `itemType format is incorrect: ${itemType}`);

function checkPart(part: unknown, required: readonly string[], name: string) {
  if (part) check(hasAll(fieldsOf(part), required), `required ${name} fields are missing: ${JSON.stringify(part)}`);
}

function checkAttributes(attributes: Fields) {
  const { categorization, speakerInfo, productRecommendation } = attributes;
  const fault = `aggregatedAttributes format is incorrect: ${JSON.stringify(attributes)}`;
  check(isOptionalString(categorization), fault);
  if (isString(categorization) && categorization) checkCategorization(categorization);
  check(isOptionalString(speakerInfo), fault);
  check(isOptionalString(productRecommendation), fault);
}

function checkCategorization(json: string) {
  const { categoryValue, categoryType, categoryId, createTime, createClientIdentity } = fieldsOf(JSON.parse(json));
  const { GROCERY_CATEGORY_TYPE } = CategoryType;
  const { CORVANE_CATEGORIZATION_PROVIDER } = CategorizationProvider;
  const expected = (name: string, value: string) =>
    `required ${name} field value should be: ${value},${NEXT_LINE}but is missing or wrong: ${json}`;

  check(Boolean(categoryValue), `required categoryValue field is missing: ${json}`);
  check(categoryType === GROCERY_CATEGORY_TYPE, expected('categoryType', GROCERY_CATEGORY_TYPE));
  check(isNumber(categoryId), `required categoryId field value is missing or wrong: ${json}`);
  check(isNumber(createTime), `required createTime field value is missing or wrong: ${json}`);
  check(
    createClientIdentity === CORVANE_CATEGORIZATION_PROVIDER,
    expected('createClientIdentity', CORVANE_CATEGORIZATION_PROVIDER),
  );
}
