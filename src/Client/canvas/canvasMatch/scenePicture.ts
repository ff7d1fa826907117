/** The product's picture to place in a room: the one without a background, if there is one. */
export const scenePicture = ({
  SceneImgUrl,
  ImgWebUrl,
}: {
  SceneImgUrl?: string
  ImgWebUrl?: string
}): string => SceneImgUrl || ImgWebUrl || ''
