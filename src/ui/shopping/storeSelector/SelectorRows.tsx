import { StyleSheet, View } from 'react-native';
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import { BrandDisplayName } from '~/state/shopping/brands';
import type { getStoreSelectorView } from '~/state/shopping/storeSelector/getStoreSelectorView';
import type { StoreSelectorEvent } from '~/state/shopping/storeSelector/selector';
import { AlertText } from '~/ui/kit/text/AlertText';
import { CardAddress, CardBrand, CardRole, CardRow, CardStore } from './cards';
import { CardPlaceholders } from './LoadingPlaceholder';
import { addressLabel, cardLabel, type LabelFormat, storeLabel } from './labels';
import { toPlaceDetails } from './placeDetails';

export type SelectorView = ReturnType<typeof getStoreSelectorView>;

type Props = {
  view: SelectorView;
  labelFormat: LabelFormat;
  savedPostalCode: string | undefined;
  send: (event: StoreSelectorEvent) => void;
};

/** Three rows of cards: brands, shopping modes, locations. Each choice determines the row below it. */
export const SelectorRows = (props: Props) => (
  <View style={styles.rows}>
    <Brands {...props} />
    <Roles {...props} />
    <Places {...props} />
  </View>
);

function Brands({ view: { brands }, labelFormat, send }: Props) {
  if (brands.length === 0) return null;
  return (
    <CardRow heading={labelFormat.texts.chooseAStore}>
      {brands.map(({ item: { id, image }, isChosen }, index) => (
        <CardBrand
          key={id}
          image={image}
          isChosen={isChosen}
          accessibilityLabel={cardLabel(labelFormat, [BrandDisplayName[id] ?? ''], {
            index,
            count: brands.length,
            isChosen,
          })}
          onPress={() => send({ type: 'brand', brandId: id })}
        />
      ))}
    </CardRow>
  );
}

function Roles({ view: { roles }, labelFormat, send }: Props) {
  if (roles.length === 0) return null;
  const { texts } = labelFormat;
  return (
    <CardRow heading={texts.chooseAShoppingMethod}>
      {roles.map(({ item: role, isChosen }, index) => {
        const title = texts[`role${role}Title`];
        const description = texts[`role${role}Description`];
        return (
          <CardRole
            key={role}
            title={title}
            description={description}
            isChosen={isChosen}
            accessibilityLabel={cardLabel(labelFormat, [title, description], { index, count: roles.length, isChosen })}
            onPress={() => send({ type: 'role', role })}
          />
        );
      })}
    </CardRow>
  );
}

function Places({ view, labelFormat, savedPostalCode, send }: Props) {
  const { texts } = labelFormat;
  if (view.isRowLoading) return <CardPlaceholders />;
  if (view.hasNoLocations)
    return <AlertText style={styles.emptyMessage}>{noLocationsMessage(texts, savedPostalCode)}</AlertText>;
  if (view.places.length === 0) return null;
  const isDelivery = view.places[0]?.choice.role === 'Delivery';
  const PlaceCard = isDelivery ? CardAddress : CardStore;
  const label = isDelivery ? addressLabel : storeLabel;
  return (
    <CardRow heading={isDelivery ? texts.chooseYourAddress : texts.storeSelectorLocationSelectionHeaderText}>
      {view.places.map(({ choice, isOffered, isChosen, isBusy }, index) => {
        const details = toPlaceDetails(choice, isOffered, texts);
        return (
          details && (
            <PlaceCard
              key={details.id}
              {...{ details, texts, isChosen, isBusy }}
              accessibilityLabel={label(labelFormat, details, { index, count: view.places.length, isChosen })}
              onPress={() => send({ type: 'place', choice })}
            />
          )
        );
      })}
    </CardRow>
  );
}

const noLocationsMessage = (texts: ShoppingTexts, postalCode: string | undefined) =>
  postalCode
    ? texts.storeSelectorNoLocationsMessageWithPostalCode.replaceAll('<%=postalCode=%>', postalCode)
    : texts.storeSelectorNoLocationsMessage;

const styles = StyleSheet.create({
  rows: { gap: 12 },
  emptyMessage: { padding: 20, color: '#6c7778', lineHeight: 20, textAlign: 'center' },
});
