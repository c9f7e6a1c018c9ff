/** Changes items through the v2 API, which takes only the attributes that change. */
import { featureStore } from '~/core/features/current';
import type { AttributeToAggregate, ItemAttribute, UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import { waitForHostDetails } from '~/sdk/services/waitForHost';
import { EVENT } from '~/state/metrics/events';
import { findImpetus, type ImpetusEntries, withImpetus } from './impetus';
import type { Edit, ItemWriter, WriterContext } from './itemWriter';

export function createWriterV2(context: WriterContext): ItemWriter {
  const { state, services, listApi, isProfilePickerRetired, customBIMetrics, findStoredItem } = context;
  const preventDuplicate = featureStore().isQuantityFeatureEnabled(state);

  return {
    async add({ name, listId, category = '', metadata, eventProperties }) {
      const impetus = await findImpetus(state, services);
      const item = {
        itemType: 'KEYWORD',
        itemName: name,
        itemAttributesToCreate: speakerAttributes(impetus),
        itemAttributesToAggregate: [{ type: 'categorization' }, ...(await speakerInfo(services))],
      } as const;
      const request = {
        requestBodyParams: { items: [item] },
        itemsCategory: [category],
        listOfListItemMetadata: [withImpetus(metadata, impetus)],
      };
      return listApi().createListItemBatchV2Async(
        request,
        listId,
        EVENT.ADD_ITEM,
        eventProperties,
        isProfilePickerRetired,
        preventDuplicate,
        customBIMetrics(EVENT.ADD_ITEM),
      );
    },

    async edit(item, edit, eventName, eventProperties) {
      const impetus = await findImpetus(state, services);
      const body = buildItemUpdateRequest(edit, speakerAttributes(impetus), await speakerInfo(services));
      const storedItem = findStoredItem(item);
      if (!storedItem) return;
      return listApi().updateListItemAsyncV2(
        storedItem,
        body,
        eventName,
        eventProperties,
        isProfilePickerRetired,
        preventDuplicate,
        customBIMetrics(),
      );
    },

    remove: (item, eventProperties) =>
      listApi().deleteListItemAsyncV2(
        findStoredItem(item) ?? item,
        EVENT.DELETE_ITEM,
        eventProperties,
        customBIMetrics(),
      ),

    removeSpeaker: (item) => {
      const body: UpdateItemRequestBody = { itemAttributesToRemove: ['speakerId'] };
      const eventName = EVENT.CLICK_FEEDBACK_INCORRECT_SPEAKER;
      return listApi().updateListItemAsyncV2(
        findStoredItem(item) ?? item,
        body,
        eventName,
        undefined,
        false,
        preventDuplicate,
      );
    },
  };
}

function buildItemUpdateRequest(
  edit: Edit,
  speaker: readonly ItemAttribute[],
  aggregates: readonly AttributeToAggregate[],
): UpdateItemRequestBody {
  if ('note' in edit && edit.note === '') {
    return { itemAttributesToUpdate: speaker, itemAttributesToRemove: ['note'], ...optionalAggregates(aggregates) };
  }
  // Under its new name the item may belong to another category.
  const all = 'value' in edit ? [...aggregates, { type: 'categorization' }] : aggregates;
  return { itemAttributesToUpdate: [...speaker, attributeOf(edit)], ...optionalAggregates(all) };
}

const optionalAggregates = (itemAttributesToAggregate: readonly AttributeToAggregate[]) =>
  itemAttributesToAggregate.length > 0 ? { itemAttributesToAggregate } : {};

function attributeOf(edit: Edit): ItemAttribute {
  if ('value' in edit) return { type: 'itemName', value: edit.value };
  if ('completed' in edit) return { type: 'itemStatus', value: edit.completed ? 'COMPLETE' : 'ACTIVE' };
  if ('quantity' in edit) return { type: 'quantity', value: edit.quantity };
  return { type: 'note', value: edit.note };
}

const speakerAttributes = (impetus: ImpetusEntries | undefined): readonly ItemAttribute[] =>
  impetus ? [{ type: 'speakerId', speakerId: impetus[0].identifier, speakerIdType: 'ImpetusId' }] : [];

/** Requests the speaker's name, or nothing if the host can't name the marketplace. */
async function speakerInfo({ modules, timers }: WriterContext['services']): Promise<readonly AttributeToAggregate[]> {
  const localization = modules.getLocalizationModuleService();
  const marketplace = await waitForHostDetails(timers, localization.getMarketplaceInfoAsync());
  return marketplace?.obfuscatedId ? [{ type: 'speakerInfo', marketplaceId: marketplace.obfuscatedId }] : [];
}
